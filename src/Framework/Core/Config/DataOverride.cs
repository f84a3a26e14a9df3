namespace Tallbrook.Framework.Core;

/// <summary>A value that may be set; reading an unset one is an error.</summary>
public sealed class DataOverride<T>
{
    private readonly bool m_override;
    private readonly T m_value = default!;

    public DataOverride()
    {
    }

    public DataOverride(T value)
    {
        m_override = true;
        m_value = value;
    }

    public bool IsOverridden => m_override;

    public T Value => m_override ? m_value : throw new InvalidOperationException("Value not overridden");
}
