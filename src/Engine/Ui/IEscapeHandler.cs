namespace Tallbrook.Engine.Ui;

/// <summary>
/// A component that may take the escape key while the pointer could reach the graphics of its object or below. The topmost one
/// gets it.
/// </summary>
public interface IEscapeHandler
{
    bool AnswersEscape { get; }

    void OnEscape();
}
