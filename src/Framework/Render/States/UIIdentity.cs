using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Render;

/// <summary>Names a piece of the user interface, apart from the object that draws it: a popup, a top bar, a dimmer.</summary>
public sealed class UIIdentity : DataAsset, IEquatable<UIIdentity>
{
    private UIIdentityOwner? m_owner;

    public UIIdentity Original => GetOriginal(this);

    /// <summary>What draws it. It may be destroyed already.</summary>
    public UIIdentityOwner? Owner
    {
        get => Original.m_owner;
        set => Original.m_owner = value;
    }

    /// <inheritdoc cref="OriginalAsset{T}.Of"/>
    public static UIIdentity GetOriginal(UIIdentity? instance) => OriginalAsset<UIIdentity>.Of(instance);

    /// <summary>Copies of one identity bear the same name.</summary>
    public bool Equals(UIIdentity? other)
    {
        if (other is null)
            return false;
        if (Name.Length == 0 || other.Name.Length == 0)
            EngineLog.Exception(new InvalidOperationException($"UIIdentity has no name! Self: {Name}, Other: {other.Name}"));
        return Name == other.Name;
    }

    public override bool Equals(object? obj) => Equals(obj as UIIdentity);

    public override int GetHashCode() => Name.GetHashCode(StringComparison.Ordinal);

    public static bool operator ==(UIIdentity? left, UIIdentity? right) => left?.Equals(right) ?? right is null;

    public static bool operator !=(UIIdentity? left, UIIdentity? right) => !(left == right);
}
