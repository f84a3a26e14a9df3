/*
 * Supplies the base pool with world texts and puts font, material, colour and scale back when one
 * is returned. Creation and return share one set-up step, so a new text and a used one start with
 * the same font and material.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Ui;

namespace Tallbrook.Board.View;

/// <summary>Lends the texts that stand on the board.</summary>
public sealed class TextPool : RendererPool<TextPool, WorldText>
{
    private protected override string Description => "Text";

    private protected override WorldText Create(SceneObject owner) => owner.AddComponent<WorldText>(SetUp);

    private protected override void Reset(WorldText text)
    {
        SetUp(text);
        text.Color = Color.White;
        text.Transform.LocalScale = Vector3.One;
    }

    private static void SetUp(WorldText text)
    {
        text.Layout.Font = EngineHost.Current.Assets.Get<Font>("display");
        text.Material = UiParts.OnBlue;
    }
}
