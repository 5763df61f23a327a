/*
 * Lists the scrolling directions, horizontal ones first, because Scrollbar finds its axis by
 * comparing with RightToLeft.
 */
namespace Zidaz;

public enum ScrollbarDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
}
