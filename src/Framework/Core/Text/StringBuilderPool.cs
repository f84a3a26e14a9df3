using System.Text;

namespace Tallbrook.Framework.Core;

/// <summary>The shared pool of string builders. Every builder taken goes back through one of the two releases.</summary>
public static class StringBuilderPool
{
    static StringBuilderPool() => Pool<StringBuilder>.Initialize(static () => new StringBuilder(256), 32);

    public static StringBuilder Get() => Pool<StringBuilder>.Shared.Get();

    public static void ClearAndRelease(StringBuilder builder)
    {
        builder.Clear();
        Pool<StringBuilder>.Shared.Release(builder);
    }

    public static string GetStringAndRelease(StringBuilder builder)
    {
        string text = builder.ToString();
        ClearAndRelease(builder);
        return text;
    }
}
