using Tallbrook.Board.Model;

namespace Tallbrook.Board.Specials;

/// <summary>Tells propellers about obstacles that take several hits. So far there are none.</summary>
public sealed class MultiLevelProppelerPriorityComponentManager : GameSystem<MultiLevelProppelerPriorityComponentManager>;
