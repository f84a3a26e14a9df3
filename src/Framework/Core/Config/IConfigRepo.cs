namespace Tallbrook.Framework.Core;

/// <summary>A place where <see cref="Config"/> finds or keeps values.</summary>
public interface IConfigRepo
{
    /// <summary>Lower orders are read first.</summary>
    int Order { get; }

    /// <summary>A write reaches the repository only if it carries all of these.</summary>
    ConfigFlags RequiredFlags { get; }

    /// <summary>A read asks the repository only if it carries all of these.</summary>
    ConfigFlags RequiredReadFlags { get; }
}
