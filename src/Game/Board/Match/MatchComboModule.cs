using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <summary>Knows what two special pieces do together.</summary>
[Designer]
public sealed class MatchComboModule : GameSystemModule<MatchManager>
{
    private readonly List<MatchBoosterCombo> m_boosterCombos = [];

    [Designer]
    private MatchComboCollection? m_comboCollection;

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
        return m_comboCollection is not null && item1.IsValid && item2.IsValid
            && m_comboCollection.TryGetComboBehaviour(item1.Chain, item2.Chain, out combo);
    }

    /// <summary>Finds the best pair on the board, any of those that are equally good.</summary>
    /// <param name="removeAfterFetch">Leaves it out of the list that the search has filled.</param>
    public bool TryGetBestCombo(out MatchBoosterCombo bestCombo, bool removeAfterFetch)
    {
        m_boosterCombos.Clear();
        for (int slot = 0; slot < System.SlotCount; slot++)
        {
            if (slot % System.Width < System.Width - 1)
                AddCombo(slot, slot + 1);
            if (slot + System.Width < System.SlotCount)
                AddCombo(slot, slot + System.Width);
        }

        bestCombo = default;
        if (m_boosterCombos.Count == 0)
            return false;
        m_boosterCombos.ShuffleInPlace();
        // Sorting in place would mix those that are equal, and always in the same way.
        MatchBoosterCombo[] sorted = [.. m_boosterCombos.OrderByDescending(static combo => combo.Score)];
        m_boosterCombos.Clear();
        m_boosterCombos.AddRange(sorted);
        bestCombo = sorted[0];
        if (removeAfterFetch)
            m_boosterCombos.RemoveAt(0);
        return true;
    }

    /// <summary>All pairs on the board, the best ones first. The list is good until the next search.</summary>
    public IReadOnlyList<MatchBoosterCombo> GetAllCombos()
    {
        TryGetBestCombo(out _, removeAfterFetch: false);
        return m_boosterCombos;
    }

    private void AddCombo(int first, int second)
    {
        if (TryGetBooster(first, out Item item1) && TryGetBooster(second, out Item item2) && TryGetCombo(item1, item2, out ComboBehaviour? combo))
            m_boosterCombos.Add(new MatchBoosterCombo(first, second, combo.Score));
    }

    /// <summary>Pieces below something else can't be swapped.</summary>
    private bool TryGetBooster(int slot, out Item item) =>
        Session.BoardManager.TryGetItem(slot, Layer.Default, out item)
        && item.Flags.ContainsAny(BoardFlags.Booster)
        && !Session.BoardManager.HasItemOnTop(item);
}
