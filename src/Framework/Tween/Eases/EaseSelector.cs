/*
 * Resolves a designer's choice to the JTEase that tween methods take; Type alone decides whether
 * Ease or EaseAsset is read.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Tween;

/// <summary>A designer's choice between the built-in eases and the drawn ones.</summary>
[Designer]
public struct EaseSelector
{
    public EaseType Type;
    public JTEase Ease;
    public CustomEaseAsset? EaseAsset;

    public static EaseSelector Default => FromBuiltIn(JTEase.InOutQuad);

    [MemberNotNullWhen(false, nameof(EaseAsset))]
    public readonly bool IsBuiltInEase => Type == EaseType.BuiltIn;

    public static implicit operator JTEase(EaseSelector selector) => selector.ToEase();

    /// <summary>
    /// Type stays at its default of 0, which is BuiltIn.
    /// </summary>
    public static EaseSelector FromBuiltIn(JTEase ease) => new() { Ease = ease };

    /// <summary>
    /// A drawn ease needs EaseAsset set; its first use generates the tables.
    /// </summary>
    public readonly JTEase ToEase() => IsBuiltInEase ? Ease : EaseAsset.Handle;
}
