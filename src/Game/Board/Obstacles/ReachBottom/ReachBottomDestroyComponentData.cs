/*
 * Keeps the propeller priority that ReachBottomDestroy.RuntimeInitialize copies onto an item.
 */
namespace Tallbrook.Board.Model.Components;

public record struct ReachBottomDestroyComponentData(int PropellerPriority) : IComponentData;
