/*
 * Names three moments for registering: on awake, enable or start.
 */
namespace Tallbrook.Framework.Render;

public enum RegisterType
{
    RegisterOnAwake,
    RegisterOnEnable,
    RegisterOnStart,
}
