using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Ui;

/// <summary>Puts the mesh on its object behind all tiles of the town.</summary>
public sealed class SeaSortingLayerAdjuster : Component
{
    protected override void OnStart()
    {
        MeshRenderer sea = SceneObject.GetComponent<MeshRenderer>()!;
        (sea.SortingLayer, sea.SortingOrder) = (SortingLayers.ValueOf("MetaTiles"), -2);
    }
}

public enum TransparencySortMode
{
    /// <summary>Along the way that the camera looks.</summary>
    Default,
    CustomAxis,
}

/// <summary>Sets for all cameras how renderers of one layer and order are sorted.</summary>
public sealed class TransparencySortModeSetter : Component
{
    /// <summary>Gives up an axis of its own.</summary>
    public Camera? Camera { get; set; }

    public TransparencySortMode TransparencySortMode { get; set; }

    public Vector3 TransparencySortAxis { get; set; }

    protected override void OnStart()
    {
        EngineHost.Current.Display.SortAxis = TransparencySortMode == TransparencySortMode.CustomAxis ? TransparencySortAxis : null;
        Camera?.SortAxis = null;
    }
}
