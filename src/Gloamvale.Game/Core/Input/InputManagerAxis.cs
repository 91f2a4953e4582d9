/*
 * Keys for axis listeners; each value is an index into InputManagerBase.AxisNames.
 */
namespace Gloamvale.Game.Core.Input;

public enum InputManagerAxis
{
    Horizontal = 0,
    Vertical = 1,
    HorizontalLook = 2,
    VerticalLook = 3,
}
