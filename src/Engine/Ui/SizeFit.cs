/*
 * Selects which requested size, if any, SizeFitter applies to an axis.
 */
namespace Tallbrook.Engine.Ui;

public enum SizeFit
{
    Unconstrained,
    MinSize,
    PreferredSize,
}
