namespace Ironvale.Engine;

/// <summary>Tells what the player does: the window, or a script that plays for him.</summary>
internal interface IInputSource
{
    /// <param name="state">Comes cleared but for the pointer's place.</param>
    void Read(InputState state);
}
