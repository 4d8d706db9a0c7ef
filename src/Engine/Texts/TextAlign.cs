/*
 * Gives Label its choices for horizontal and vertical text placement.
 */
namespace Zelk.Texts;

public enum TextAlign { Left, Center, Right }

public enum TextVerticalAlign { Top, Middle, Bottom }
