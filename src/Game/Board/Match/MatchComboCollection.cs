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
        foundCombo = m_combos.Find(combo => combo.From.Contains(chain1) && combo.To.Contains(chain2))
            ?? m_combos.Find(combo => combo.AllowReverse && combo.From.Contains(chain2) && combo.To.Contains(chain1));
        return foundCombo is not null;
    }
}
