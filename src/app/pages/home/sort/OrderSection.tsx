import { OrderGrid, type OrderGridProps } from "./OrderGrid";

/** A grid with a heading. */
export const OrderSection = ({ title, ...grid }: OrderGridProps & { title: string }) => (
  <section>
    <h2 className="one">{title}</h2>
    <OrderGrid {...grid} />
  </section>
);
