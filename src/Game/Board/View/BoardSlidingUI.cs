namespace Tallbrook.Board.View;

/// <summary>What slides in around the board together with it.</summary>
public sealed class BoardSlidingUI : BoardSceneComponent<BoardSlidingUI>
{
    public void Hide() => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void SlideIn() => throw new NotImplementedException();
}
