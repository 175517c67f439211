/*
 * Writes the other faction's name into its texts when created and doesn't refresh them later. A
 * click goes straight to PlayerInfo, which switches without a further question.
 */
namespace Ironvale.Game;

/// <summary>Names the other faction and offers to switch to it.</summary>
public sealed class ChangeFactionPopup : Behaviour
{
    [Authored] public Text? ChangeFactionText { get; private set; }
    [Authored] public Text? Explanation { get; private set; }

    public static void OnFactionChangeClicked() => PlayerInfo.ButtonChangeFaction();

    protected override void WhenCreated()
    {
        string side = PlayerInfo.GetOtherFactionName();
        LocUtil.AssignText(ChangeFactionText, side);
        LocUtil.LocalizeAndAssignText(Explanation, "Text_ChooseFaction_Body", side);
    }
}
