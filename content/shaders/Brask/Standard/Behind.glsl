// How much stays of a building before a figure that is seen through it, of 255
#define STAYING 64.
