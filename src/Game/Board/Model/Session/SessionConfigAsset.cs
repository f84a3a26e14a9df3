using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <summary>Times that many board systems share.</summary>
public sealed class SessionConfigAsset : DataAsset
{
    /// <summary>In seconds.</summary>
    [Designer(Min = 0)]
    public float DefaultActionDuration { get; set; } = 0.2f;

    /// <summary>In seconds.</summary>
    [Designer(Min = 0)]
    public float ItemScaleDownDuration { get; set; } = 0.15f;

    [Designer]
    public JTEase ItemScaleDownEase { get; set; } = JTEase.OutQuad;
}
