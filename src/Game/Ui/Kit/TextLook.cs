using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;

namespace Tallbrook.Ui;

/// <summary>How a text is set: white with an outline on colour and on pictures, dark brown without one on cream.</summary>
public sealed record TextLook(float Size, Material Material, Color Color, string Font = "display")
{
    public static readonly Color Brown = Color.FromHex("#5b3212");

    public static readonly TextLook Title = new(75f, UiParts.OnBlue, Color.White);
    public static readonly TextLook Label = Title.Sized(50f);

    public static readonly TextLook Number = new(56f, WorldText.DefaultMaterial, Brown);
    public static readonly TextLook Heading = Number.Sized(50f);
    public static readonly TextLook Body = Number with { Size = 44f, Font = "text" };
    public static readonly TextLook Small = Number.Sized(30f);

    public TextLook Sized(float size) => this with { Size = size };

    /// <summary>White, outlined in the darkest tone of the hue.</summary>
    public TextLook On(Hue hue) => this with
    {
        Color = Color.White,
        Material = hue switch
        {
            Hue.Green => UiParts.OnGreen,
            Hue.Red => UiParts.OnRed,
            Hue.Violet => UiParts.OnViolet,
            _ => UiParts.OnBlue,
        },
    };
}
