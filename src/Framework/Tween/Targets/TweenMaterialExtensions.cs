using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tween;

/// <summary>Changes values of a material, and with them everything that is drawn with it.</summary>
public static class TweenMaterialExtensions
{
    /// <param name="propertyHash">From <see cref="ShaderProperty.Id"/>.</param>
    public static TweenHandle JTFloat(
        this Material material, int propertyHash, float targetValue, float duration, JTEase ease = JTEase.Linear) =>
        material.JTVector(propertyHash, new Vector4(targetValue, 0f, 0f, 0f), duration, ease);

    /// <inheritdoc cref="JTFloat"/>
    public static TweenHandle JTColor(
        this Material material, int propertyHash, Color targetColor, float duration, JTEase ease = JTEase.Linear) =>
        material.JTVector(propertyHash, targetColor, duration, ease);

    /// <inheritdoc cref="JTFloat"/>
    public static TweenHandle JTVector(
        this Material material, int propertyHash, Vector4 targetValue, float duration, JTEase ease = JTEase.Linear) =>
        DI.Resolve<TweenManager>().Add(
            material.GetVector(propertyHash), targetValue, duration, ease, JTInterpolation.Lerp,
            new ContextParams(material) { IntValue = propertyHash },
            static (in cp, in _, _, current) => ((Material)cp.Context1!).Set(cp.IntValue, current));
}
