using System.Diagnostics.CodeAnalysis;

namespace Tallbrook.Framework.Core;

public interface IConfigReader : IConfigRepo
{
    bool TryRead(string key, [NotNullWhen(true)] out string? value);

    /// <summary>Whether the repository holds the key, even if it doesn't give its value away at the moment.</summary>
    bool KeyExists(string key);
}
