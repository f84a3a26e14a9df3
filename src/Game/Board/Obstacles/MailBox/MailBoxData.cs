/*
 * Marks a mailbox as open and says what it posts where.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

public record struct MailBoxData(ItemTemplateId SpawnTemplate, ChainId GoalChain) : IComponentData;
