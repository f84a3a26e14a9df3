namespace Tallbrook.Ui;

/// <summary>The colours of the round buttons at the sides of the home screen.</summary>
public enum MedallionGround
{
    Blue,
    Red,
    Violet,
    Teal,
    Cream,
}
