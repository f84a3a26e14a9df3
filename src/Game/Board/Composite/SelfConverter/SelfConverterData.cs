/*
 * Keeps an item's conversion target and whether it was used.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Composite;

public record struct SelfConverterData(ItemTemplateId ConvertsTo, bool IsUsed = false) : IComponentData;
