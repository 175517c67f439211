/*
 * Blocks input and shows the rating popup together with a speaking leader, then waits for one of
 * the two buttons. Both handlers end the step, and OnEnd closes the popup and dialogue. The popup
 * code is static, so it can also be shown without a running step.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Has the faction's leader ask the player to rate the game.</summary>
public sealed class RateUsStep : TutorialStep
{
    public DialogueData m_Dialogue = new();

    /// <summary>
    /// Both answers merely close the popup here: no key is stored and no rating page opens.
    /// </summary>
    public static void CheatShowRateUs() => ShowRateUsPopup(new DialogueData(), ForceStepEnd, ForceStepEnd);

    public static void ShowRateUsPopup(DialogueData dialogue, Action onRateNow, Action onRateLater)
    {
        Log.Info("[RateUsStep] Opening Rate Us Popup");
        // Overwrites the speaker in the dialogue it is given: Brask gets Hero_Grannik, any other
        // faction Hero_Vessaline.
        dialogue.m_LeftUnitCoreID = PlayerWallet.Get()!.GetPlayerFaction() == Faction.Brask ? "Hero_Grannik" : "Hero_Vessaline";
        dialogue.m_LeftUnitExpression = ConvoExpression.Happy;
        ScreenManager.Get().OpenScreen<RateUsPopup>(ScreenType.RateUsPopup)?.Populate(onRateNow, onRateLater);
        TutorialHUD.Get()?.SetUpConvo(dialogue, null);
    }

    /// <summary>
    /// Despite its name, it ends no step; it only closes the popup and stops the dialogue.
    /// </summary>
    public static void ForceStepEnd()
    {
        ScreenManager.Get().CloseScreen(ScreenType.RateUsPopup);
        TutorialHUD.Get()?.Stop();
    }

    public void OnConfirmButtonClicked()
    {
        Log.Info("[RateUsStep] Accepted Rating");
        // Stored on the press itself, whether or not a rating follows.
        PlayerWallet.Get()!.AddTutorialKey((int)TutorialKey.RatedUs);
        CoreWebUtil.ShowRate();
        SetDone();
    }

    public void OnCancelButtonClicked()
    {
        Log.Info("[RateUsStep] Rejected Rating");
        SetDone();
    }

    protected override void OnStart()
    {
        base.OnStart();
        TutorialInputBlocker.Get()?.BlockAll();
        TutorialBG.Get()?.BlockAll(m_TutorialBGColor, m_TutorialFullBGSprite);
        InterceptInputBehaviour.Tutorial(true);
        ShowRateUsPopup(m_Dialogue, OnConfirmButtonClicked, OnCancelButtonClicked);
    }

    protected override void OnEnd()
    {
        CloseOverlay();
        ForceStepEnd();
        InterceptInputBehaviour.Tutorial(false);
    }
}
