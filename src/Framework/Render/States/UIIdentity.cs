using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Render;

/// <summary>Names a piece of the user interface, apart from the object that draws it: a popup, a top bar, a dimmer.</summary>
public sealed class UIIdentity : DataAsset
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
}
