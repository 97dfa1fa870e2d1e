/**
 * Instructions for learning from the original remote: for a button without a code, and for one that is learned again.
 */
export const SOCKET_TEACHING_HINTS = {
  unlearned: "按键未学习。点击确定，发现插座灯亮起，将遥控器对准插座指示灯，按下遥控器想学习的按键进行学习",
  again: "点击确定，并将遥控器对准插座指示灯，按下想学习的按键重新学习",
};

export const TRANSPONDER_TEACHING_HINTS = {
  unlearned: "按键未学习。点击确定，将遥控器对指示灯，按下遥控器想学习的按键进行学习",
  again: "点击确定，并将遥控器对准转发器的指示灯，按下想学习的按键学习",
};
