/*
 * Offers two choices about unregistering, with None as the default value.
 */
namespace Tallbrook.Framework.Render;

public enum UnregisterType
{
    None,
    UnregisterOnDisable,
}
