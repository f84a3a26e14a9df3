using JetBrains.Annotations;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Simulation;

/// <summary>Holds the journal in which a developer can note how drops were steered.</summary>
public sealed class DropManipulationDebugger
{
    [Designer]
    private bool m_isActive;

    [Designer]
    private string m_outputFilePath = "";

    [PublicAPI]
    public bool IsActive => m_isActive;

    /// <summary>Where the journal belongs.</summary>
    [PublicAPI]
    public string OutputFilePath => m_outputFilePath;

    /// <summary>Of the running level; null unless the debugger is active.</summary>
    public BoardManipulationJourney? Journey { get; private set; }

    public void Initialize() => Journey = m_isActive ? new BoardManipulationJourney([new BoardManipulationMovePeriod(MovesUsed: 0, [])]) : null;
}
