namespace Tallbrook.Board.Model.Components;

public record struct MailBoxData(ItemTemplateId SpawnTemplate, ChainId GoalChain) : IComponentData;
