using System.Text;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;

namespace Tallbrook.Framework.Core;

/// <summary>Writes values into a text, without making strings of numbers.</summary>
public sealed class TextConsumer : Component, IConsumer<int>, IConsumer<float>, IConsumer<string>
{
    public IText Text { get; set; } = null!;

    public string Prefix { get; set; } = "";

    public string Postfix { get; set; } = "";

    /// <summary>Numbers are padded with zeros to this length.</summary>
    public int WholeDigits { get; set; }

    /// <summary>Further ones are cut off; without any, numbers are rounded.</summary>
    public int DecimalDigits { get; set; }

    public void Consume(int value) => Show(Begin().AppendFast(value, WholeDigits));

    public void Consume(float value)
    {
        if (DecimalDigits < 1)
            Consume((int)MathF.Round(value));
        else
            Show(Begin().AppendFast(value, WholeDigits, DecimalDigits));
    }

    public void Consume(string value) => Show(Begin().Append(value));

    private StringBuilder Begin() => StringBuilderPool.Get().Append(Prefix);

    private void Show(StringBuilder builder)
    {
        Text.SetText(builder.Append(Postfix));
        StringBuilderPool.ClearAndRelease(builder);
    }
}
