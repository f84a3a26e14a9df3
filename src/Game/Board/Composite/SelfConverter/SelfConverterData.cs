namespace Tallbrook.Board.Model.Components;

public record struct SelfConverterData(ItemTemplateId ConvertsTo, bool IsUsed = false) : IComponentData;
