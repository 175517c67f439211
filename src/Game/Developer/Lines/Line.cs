namespace Ironvale.Game.Developer;

/// <summary>A text of the tutorial or of a conversation, in the form in which the player meets it.</summary>
/// <param name="Key">Its text key, or several.</param>
/// <param name="Bottom">The lower edge of what is worth seeing, in canvas units.</param>
internal abstract record Line(string Key, float Bottom)
{
    /// <summary>A line that somebody speaks.</summary>
    public sealed record Spoken(DialogueData Data) : Line(Data.m_TextConvoLocKey, 0);

    /// <summary>The tip of a step.</summary>
    public sealed record Tip(TutorialTips.Data Data) : Line(Data.m_TextLocKey, 210);

    /// <summary>The title card before a chunk.</summary>
    public sealed record Card(TutorialChunkGameState Chunk) : Line(Chunk.LoadingScreenTitle + " " + Chunk.LoadingScreenText, 280);
}
