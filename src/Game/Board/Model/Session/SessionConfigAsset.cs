/*
 * Wraps the shared settings as an asset that SessionRunner loads and hands to each session; the
 * shortcuts read Data on every call.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <inheritdoc cref="SessionConfig"/>
public sealed class SessionConfigAsset : DataAsset
{
    [Designer]
    public SessionConfig Data { get; set; } = new();

    public float DefaultActionDuration => Data.DefaultActionDuration;

    public float ItemScaleDownDuration => Data.ItemScaleDownDuration;

    public JTEase ItemScaleDownEase => Data.ItemScaleDownEase;
}
