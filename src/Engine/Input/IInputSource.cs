namespace Ironvale.Engine;

/// <summary>A source of player input: the window or a script.</summary>
internal interface IInputSource
{
    /// <param name="state">Arrives cleared, except for the pointer position.</param>
    void Read(InputState state);
}
