using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>
/// What stands behind a <see cref="GraphicHandle"/>. Change it through the <see cref="GraphicManager"/>, which also shows it.
/// </summary>
public struct Graphic(GraphicHandle handle)
{
    public GraphicHandle Handle = handle;

    /// <summary>The item whose look this is, or an invalid one.</summary>
    public Item Owner;

    /// <summary>The engine object that draws the graphic; none while the place is free.</summary>
    public EngineObject? Target;
    public Transform? Transform;

    /// <summary>Without the offsets, in slots.</summary>
    public Vector3 Position;
    public Quaternion Rotation = Quaternion.Identity;

    /// <summary>Fits the picture to its slots.</summary>
    public Vector2 BaseScale;

    /// <summary>On top of <see cref="BaseScale"/>.</summary>
    public Vector2 Scale;
    public Color Color = Color.White;
    public bool UsesShadow;
    public TweenHandle PositionTweenHandle;
    public TweenHandle RotationTweenHandle;
    public TweenHandle ScaleTweenHandle;
    public TweenHandle ColorTweenHandle;
    public TweenHandle CustomTweenHandle;
    public int BaseSortingLayerValue = SortingUtility.BoardBackground;
    public int BaseOrderInLayer;
    public int SortingLayerValueOffset;
    public int SortingOrderOffsetInLayer;
    public IGraphicController? Controller;
    private int m_locks;

    public readonly bool IsValid => Target is not null;

    /// <summary>Its place on the screen stays as it is until it has been unlocked as often.</summary>
    public readonly bool IsLocked => m_locks != 0;

    public void Lock() => m_locks++;

    public void Unlock() => m_locks--;
}
