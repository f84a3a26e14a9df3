using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Match;

/// <summary>Knows what two special pieces do together. So far there is nothing that they do.</summary>
public sealed class MatchComboModule : GameSystemModule<MatchManager>
{
    public override void BindDependencies(
        GameSession session, MatchManager system, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, system, boardContainer, sceneContainer);
        boardContainer.Bind(this);
    }

    /// <param name="item1">The one that was swiped.</param>
    public bool TryGetCombo(Item item1, Item item2, [NotNullWhen(true)] out ComboBehaviour? combo)
    {
        combo = null;
        return false;
    }
}
