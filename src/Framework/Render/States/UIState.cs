using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Render;

/// <summary>A screen or popup: what is shown while it is the active state of its layer.</summary>
public sealed class UIState : DataAsset
{
    [Designer]
    private List<UIIdentity?> m_identities = new(4);

    [Designer]
    private UILayer m_layer;

    /// <summary>By which code finds the state in <see cref="UIStates"/>.</summary>
    [Designer]
    public string VariableName { get; set; } = "";

    public UIState Original => GetOriginal(this);

    public List<UIIdentity?> Identities
    {
        get => Original.m_identities;
        set => Original.m_identities = value;
    }

    public UILayer Layer
    {
        get => Original.m_layer;
        set => Original.m_layer = value;
    }

    /// <inheritdoc cref="OriginalAsset{T}.Of"/>
    public static UIState GetOriginal(UIState? instance) => OriginalAsset<UIState>.Of(instance);

    /// <summary>Without a name of its own, "UI_Shop_State" is known as Shop.</summary>
    protected override void OnLoaded()
    {
        if (VariableName.Length == 0 && Name.Split('_') is [.., string name, _])
            VariableName = name;
    }
}
