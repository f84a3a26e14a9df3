/*
 * Supplies timing settings with usable defaults, so a new instance works before anything is set;
 * SessionConfigAsset holds one and forwards some of its values.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <summary>Times that many board systems share, in seconds.</summary>
[Designer]
public sealed class SessionConfig
{
    [PublicAPI]
    public float AnimationTimeScale { get; set; } = 1f;

    public float DefaultActionDuration { get; set; } = 0.2f;

    public float ItemScaleDownDuration { get; set; } = 0.15f;

    public JTEase ItemScaleDownEase { get; set; } = JTEase.OutQuad;
}
