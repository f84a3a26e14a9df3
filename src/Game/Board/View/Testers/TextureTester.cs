using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>Gives the mesh renderer on its object a mask with one texel for each slot, to try shaders that mask the board.</summary>
public sealed class TextureTester : Component
{
    private static readonly int s_maskTexture = ShaderProperty.Id("_MaskTex");

    public Texture? Texture { get; private set; }

    /// <summary>Of all texels at first.</summary>
    public Color Color { get; set; } = Color.White;

    public Color ColorToPaint { get; set; } = Color.Clear;

    /// <summary>Makes a fresh mask for the current board.</summary>
    public void Test()
    {
        BoardManager board = (GameSession.Current ?? throw new InvalidOperationException("There is no board.")).BoardManager;
        Texture?.DestroyNow();
        Texture = new Texture("Slot mask", board.Width, board.Height, new byte[board.SlotCount * 4], TextureFilter.Point);
        for (int slot = 0; slot < board.SlotCount; slot++)
            Paint(Texture, slot, Color);
        Apply(Texture);
    }

    /// <summary>Paints the texel of a cell; row 0 is the lowest.</summary>
    public void ClearPixel(int x, int y)
    {
        Texture texture = Texture ?? throw new InvalidOperationException("There is no mask yet.");
        Paint(texture, x + (y * texture.Width), ColorToPaint);
        Apply(texture);
    }

    protected override void OnDestroyed() => Texture?.DestroyNow();

    private static void Paint(Texture texture, int slot, Color color)
    {
        Vector4 channels = Vector4.Clamp(color, Vector4.Zero, Vector4.One) * byte.MaxValue;
        for (int i = 0; i < 4; i++)
            texture.Pixels[(slot * 4) + i] = (byte)MathF.Round(channels[i]);
    }

    private void Apply(Texture texture)
    {
        texture.MarkChanged();
        SceneObject.GetComponent<MeshRenderer>()!.Material!.Set(s_maskTexture, texture);
    }
}
