namespace Tallbrook.Framework.Core;

/// <summary>The set of online services that a build talks to.</summary>
public enum ConfigEnvironment
{
    Development,
    Production,
}
