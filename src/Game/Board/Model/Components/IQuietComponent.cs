namespace Tallbrook.Board.Model.Components;

/// <summary>Marks components of whose items no system must hear: others ask what they say, or look for them on the finished board.</summary>
public interface IQuietComponent;
