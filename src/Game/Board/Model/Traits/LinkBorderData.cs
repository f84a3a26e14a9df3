/*
 * Holds on the item the direction that LinkBorder copies from the template.
 */
namespace Tallbrook.Board.Model.Components;

public record struct LinkBorderData(LinkBorderDirection Direction) : IComponentData;
