using System.Text.RegularExpressions;

namespace Ironvale.Game;

/// <summary>The text of a conversation's line, under the name and in the colours of its speaker.</summary>
public sealed partial class StoryDialogueBox : Behaviour
{
    /// <summary>Lies left of the speaker on the right.</summary>
    [Authored] private DialogueLayout m_LeftLayout = null!;

    /// <summary>Lies right of the speaker on the left.</summary>
    [Authored] private DialogueLayout m_RightLayout = null!;

    /// <summary>Sets what stands between two asterisks in italics; the asterisks stay.</summary>
    public static string InsertItalics(string text) => Emphasis().Replace(text, "*<i>$1</i>*");

    public void SetDialogueBox(DialogueData data)
    {
        bool leftSpeaks = data.m_TextLocation == ConvoTextLocation.Left;
        m_RightLayout.Object.Active = leftSpeaks;
        m_LeftLayout.Object.Active = !leftSpeaks;
        DialogueLayout layout = leftSpeaks ? m_RightLayout : m_LeftLayout;
        layout.SetText(InsertItalics(LocUtil.Localize(data.m_TextConvoLocKey)));

        string coreID = leftSpeaks ? data.m_LeftUnitCoreID : data.m_RightUnitCoreID;
        if (UnitDB.Get().GetUnitData(CardNames.NameLevelToID(coreID, 1)) is { } speaker)
            layout.SetSpeaker(speaker);
        else
            Log.Error($"[DialogueBox] could not retrieve data for core id: {coreID}");
    }

    [GeneratedRegex(@"\*([^*]*)\*")]
    private static partial Regex Emphasis();
}
