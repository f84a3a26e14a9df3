using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Gives a game mode that lists it backgrounds of its own.</summary>
public sealed class BackgroundRenderer : GameSystem<BackgroundRenderer>
{
    /// <summary>One for each area of the town.</summary>
    [Designer]
    private Sprite?[] m_backgrounds = [];

    /// <summary>Shows the picture at <see cref="m_debugIndex"/> in every area.</summary>
    [Designer]
    private bool m_debug;

    [Designer]
    private int m_debugIndex;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        sceneContainer.Resolve<BackgroundView>().SetSprite(GetSprite());
    }

    /// <summary>Null for an area without a picture.</summary>
    public Sprite? GetSprite() => m_backgrounds.ElementAtOrDefault(m_debug ? m_debugIndex : Config.Get(BoardBackgroundImageService.AreaKey, defaultValue: 0));
}
