/*
 * Carries the damage and range of an item's blast, with flags for obstacles only and for being
 * used.
 */
namespace Tallbrook.Board.Model.Components;

public record struct BombData(int Damage, RangeParameters Range, bool ObstaclesOnly, bool IsUsed) : IComponentData;
