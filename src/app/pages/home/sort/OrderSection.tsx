import { OrderGrid, type OrderGridProps } from "./OrderGrid";

/** A grid under its name. */
export const OrderSection = ({ title, ...grid }: OrderGridProps & { title: string }) => (
  <section>
    <h2 className="one">{title}</h2>
    <OrderGrid {...grid} />
  </section>
);
