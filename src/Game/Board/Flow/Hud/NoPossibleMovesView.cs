/*
 * Shows a text that rises from the board's upper edge while it fades in and out again. ShowAsync
 * runs the whole course and ends with the text hidden; IsActive is true for just that time.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Flow;

/// <summary>Tells the player that the board is about to be shuffled.</summary>
public sealed class NoPossibleMovesView : BoardSceneComponent<NoPossibleMovesView>
{
    private const float RiseSeconds = 1.25f;
    private const float FadeSeconds = 0.2f;
    private const float ShownAlpha = 0.9f;

    public UiText Text { get; set; } = null!;

    public bool IsActive { get; private set; }

    /// <summary>Lets the text rise from the board's upper edge.</summary>
    public async Promise ShowAsync(Vector3 boardTop, float slotSize)
    {
        IsActive = true;
        SceneObject.SetActive(true);
        Text.Transform.Position = boardTop;
        Text.Transform.JTMoveBy(new Vector3(0f, 1.5f * slotSize, 0f), RiseSeconds);
        Text.SetAlpha(0f);
        await Text.JTAlpha(ShownAlpha, FadeSeconds, JTEase.OutQuad);
        // The rise isn't awaited and runs beside the fades. The delay is 1.25 - 2 * 0.2 = 0.85
        // seconds, so 0.2 + 0.85 + 0.2 lets both end together.
        await Text.JTAlpha(0f, FadeSeconds).SetDelay(RiseSeconds - (2f * FadeSeconds));
        SceneObject.SetActive(false);
        IsActive = false;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SceneObject.SetActive(false);
    }
}
