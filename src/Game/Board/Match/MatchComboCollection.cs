using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Match;

/// <summary>What pairs of special pieces do. Of several that fit the first one counts.</summary>
public sealed class MatchComboCollection : DataAsset
{
    [Designer]
    private List<ComboBehaviour> m_combos = [];

    /// <summary>One that names the two in their order goes before all that take them the other way round.</summary>
    public bool TryGetComboBehaviour(ChainId chain1, ChainId chain2, [NotNullWhen(true)] out ComboBehaviour? foundCombo)
    {
        foundCombo = Find(chain1, chain2, isReverse: false) ?? Find(chain2, chain1, isReverse: true);
        return foundCombo is not null;
    }

    /// <summary>The difficulty asks for every pair of neighbours while items fall, so this allocates nothing.</summary>
    private ComboBehaviour? Find(ChainId from, ChainId to, bool isReverse)
    {
        foreach (ComboBehaviour combo in m_combos)
        {
            if ((!isReverse || combo.AllowReverse) && combo.From.Contains(from) && combo.To.Contains(to))
                return combo;
        }

        return null;
    }
}
