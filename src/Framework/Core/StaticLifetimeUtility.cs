namespace Tallbrook.Framework.Core;

/// <summary>Static state lives as long as the process in this build, so its tear-down never runs.</summary>
public static class StaticLifetimeUtility
{
    public static void RegisterDisposeCallback(Action callback)
    {
    }
}
