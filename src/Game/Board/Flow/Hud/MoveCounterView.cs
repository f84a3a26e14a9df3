/*
 * Shows the number of moves and animates it more and more strongly through the last five.
 * MoveCounter calls PrepareForSession at the start, SetMoves with each new count and StopAnimation
 * when the level is won; m_isStopped keeps later calls of SetMoves from starting the animation
 * again.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Flow;

/// <summary>The number of moves above the board. It gets restless with the last ones.</summary>
public sealed class MoveCounterView : BoardSceneComponent<MoveCounterView>, IAllowedMovesView
{
    private const int RestlessMoves = 5;

    private bool m_isStopped;

    public UiText Text { get; set; } = null!;

    public TextAnimation TextAnim { get; set; } = null!;

    public Vector3 ViewPosition => Text.Transform.Position;

    public void PrepareForSession(GameSession session)
    {
        m_isStopped = false;
        Calm();
    }

    public void SetMoves(int moves)
    {
        Text.SetText(moves);
        if (m_isStopped)
            return;
        if (moves == 0)
        {
            Calm();
        }
        else if (moves is > 0 and <= RestlessMoves)
        {
            TextAnim.Enabled = true;
            // Rises evenly from (5 + 1 - 5) / 5 = 0.2 at 5 moves to 1 at the last one.
            TextAnim.Weight = (RestlessMoves + 1f - moves) / RestlessMoves;
            TextAnim.Play(restart: false);
        }
    }

    /// <summary>The number stays calm for the rest of the session.</summary>
    public void StopAnimation()
    {
        m_isStopped = true;
        Calm();
    }

    /// <summary>What tutorials lift to point at the moves.</summary>
    public RectTransform GetMoveTextCanvas() => SceneObject.RectTransform;

    protected override void OnCreated()
    {
        base.OnCreated();
        // Takes the place of HiddenMovesView, the default binding of the interface.
        BoardScene.Container.Bind<IAllowedMovesView>(this);
    }

    /// <summary>
    /// Updates once with the weight at 0 while the animation is still enabled, so the text takes on
    /// its resting look before the animation is stopped and switched off.
    /// </summary>
    private void Calm()
    {
        TextAnim.Weight = 0f;
        TextAnim.DoUpdate();
        TextAnim.Stop(reset: true);
        TextAnim.Enabled = false;
    }
}
