using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

/// <summary>Lets data name an object that a <see cref="DITokenBinder"/> binds.</summary>
public sealed class DependencyResolutionTokenSO : DataAsset
{
    private DependencyResolutionToken m_token;

    /// <summary>The same for the whole run.</summary>
    public DependencyResolutionToken Value => m_token.IsValid ? m_token : m_token = DI.GenerateToken();
}
