#pragma once

struct OpenOrders;

// From the left: what is ready, or furthest along with `comparesPartialProgress`; special orders
// before plain ones; the easier; the better paid; the older.
void SortOrders(OpenOrders& orders, bool comparesPartialProgress);
