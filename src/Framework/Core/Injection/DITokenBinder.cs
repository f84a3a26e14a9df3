using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Binds an object of the scene to a token when the component is first enabled.</summary>
public sealed class DITokenBinder : Component
{
    private bool m_isBound;

    public DependencyResolutionTokenSO Token { get; set; } = null!;

    public EngineObject Target { get; set; } = null!;

    protected override void OnEnabled()
    {
        if (m_isBound)
            return;
        m_isBound = true;
        DI.Bind(Token.Value, Target);
    }
}
