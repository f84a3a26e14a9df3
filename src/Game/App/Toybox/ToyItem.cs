using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.App.Toybox;

/// <summary>An item on the <see cref="ToyBoard"/>, which moves it. Its animator tells when a pop or a turn is at its height.</summary>
internal sealed class ToyItem : Component
{
    private const float Scale = 0.94f;

    private static readonly int s_land = AnimatorHash.Of("Land");
    private static readonly int s_pop = AnimatorHash.Of("Pop");
    private static readonly int s_turn = AnimatorHash.Of("Turn");

    private SpriteRenderer m_renderer = null!;
    private Animator m_animator = null!;

    public ToyBoard Board { get; set; } = null!;

    public ToyItemKind Kind { get; private set; } = null!;

    /// <summary>Cells a second, downward.</summary>
    public float Speed { get; set; }

    /// <summary>From the press until the item is gone.</summary>
    public bool IsPopping { get; private set; }

    /// <summary>In cells, from the middle of the lowest one. Above the board an item waits unseen.</summary>
    public float Height
    {
        get => Transform.LocalPosition.Y;
        set
        {
            Transform.LocalPosition = Transform.LocalPosition with { Y = value };
            m_renderer.Enabled = value < ToyBoard.Size;
        }
    }

    public static Template MakeTemplate(AnimatorController motions) => new("Item", root =>
    {
        root.Transform.LocalScale = new Vector3(Scale, Scale, 1f);
        SpriteRenderer renderer = new SceneObject("body", root.Transform).AddComponent<SpriteRenderer>(r =>
        {
            r.Material = BoardFrame.BehindFrame;
            r.SortingLayer = GameLayers.BoardDefault;
        });
        Animator animator = root.AddComponent<Animator>(a => a.Controller = motions);
        root.AddComponent<ToyItem>(i => (i.m_renderer, i.m_animator) = (renderer, animator));
    });

    public void Become(ToyItemKind kind)
    {
        Kind = kind;
        ShowKind();
    }

    public void Pop()
    {
        IsPopping = true;
        m_animator.Play(s_pop);
    }

    public void Land()
    {
        // This may break a turn off.
        ShowKind();
        m_animator.Play(s_land);
    }

    /// <summary>Turns the item over, unless it is popping; another kind is on the back.</summary>
    public void Turn(ToyItemKind back)
    {
        if (IsPopping)
            return;
        Kind = back;
        m_animator.Play(s_turn);
    }

    [DesignerCallable]
    public void OnPopped()
    {
        IsPopping = false;
        Board.Replace(this);
    }

    [DesignerCallable]
    public void ShowKind() => m_renderer.Sprite = Kind.Sprite;
}
