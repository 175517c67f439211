namespace Ironvale.Game;

/// <summary>The commands that a step runs at one moment, in order.</summary>
public sealed class TutorialCommands
{
    public TutorialCommand[] m_Commands = [];

    public void Execute()
    {
        foreach (TutorialCommand command in m_Commands)
            command.Execute();
    }
}
