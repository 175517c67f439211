using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The centre panel: one entry, with light and sound that grow with its rarity.</summary>
public sealed partial class GachaSequence
{
    private const int AMBIENT_TRACK = 1, SHINE_TRACK = 2;

    [Authored] public RewardFace? Face { get; private set; }
    [Authored] public Text? AmountText { get; private set; }
    [Authored] public Text? NameText { get; private set; }
    [Authored] public Text? NewCardText { get; private set; }
    [Authored] public Image? GradeBox { get; private set; }
    [Authored] public Text? GradeText { get; private set; }
    [Authored] public SceneObject? ProgressPanel { get; private set; }
    [Authored] public Text? LevelText { get; private set; }
    [Authored] public Image? CurrencyIcon { get; private set; }
    [Authored] public ProgressBar? ProgressBar { get; private set; }
    [Authored] public Text? ProgressText { get; private set; }

    /// <summary>Covers the bar when there are enough cards for the next level.</summary>
    [Authored] public SceneObject? ProgressFull { get; private set; }
    [Authored] public ParticleSystem? NewCardEffect { get; private set; }
    [Authored] public ParticleSystem? EpicCardEffect { get; private set; }
    [Authored] public ParticleSystem? LegendaryCardEffect { get; private set; }
    [Authored] public Template? GlowEffect { get; private set; }
    [Authored] public Transform? GlowParent { get; private set; }

    /// <summary>Has a skin and a shine animation for each rarity, named after it.</summary>
    [Authored] public SpriteFigure? EffectsAnimation { get; private set; }

    public void OpenItem(ContentsInfo entry)
    {
        SquadData? card = entry.Card;
        Rarity rarity = card?.m_Rarity ?? Rarity.Common;
        m_ContentsCount = Math.Max(0, m_ContentsCount - 1);
        LocUtil.AssignText(CounterText, $"{m_ContentsCount}");
        LocUtil.AssignText(AmountText, "+" + Core.Util.FormatNumber(entry.Amount));
        LocUtil.AssignText(NameText, GetLocalName(entry));
        Face!.Show(GetSprite(entry), card);

        ProgressPanel!.Active = false;
        NewCardText!.Object.Active = false;
        NewCardEffect!.Object.Active = false;
        GradeBox!.Object.Active = LevelText!.Object.Active = card != null;
        CurrencyIcon!.Object.Active = card == null;
        if (card != null)
            ShowCard(card, entry.Amount);
        else if (entry.ContentsType == ContentsType.Currency)
            ShowStorage((CurrencyType)entry.Index);

        ShowEffects(rarity, "Turn");
        EffectsAnimation!.Set(SHINE_TRACK, rarity.ToString());
        Restart(EpicCardEffect!, rarity == Rarity.Epic);
        Restart(LegendaryCardEffect!, rarity == Rarity.Legendary);
        PlayRevealSound(rarity);
    }

    public void SetProgressBarFillAmountAndAnimate(float fill)
    {
        ProgressBar!.Value = fill;
        UIBarFlashStandard.DoFlashAnimation(ProgressBar.Fill!.Object);
    }

    private static void Restart(ParticleSystem effect, bool plays)
    {
        effect.Object.Active = false;
        effect.Object.Active = plays;
    }

    private static void PlayRevealSound(Rarity rarity)
    {
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_CARGO_REVEAL);
        string? flourish = rarity switch
        {
            Rarity.Rare => SoundNames.UI_CARGO_REVEAL_RARE,
            Rarity.Epic => SoundNames.UI_CARGO_REVEAL_EPIC,
            Rarity.Legendary => SoundNames.UI_CARGO_REVEAL_LEGENDARY,
            _ => null,
        };
        if (flourish != null)
            AudioManager.Instance?.PlaySoundAndForget(flourish);
    }

    private void ShowEffects(Rarity rarity, string animation)
    {
        EffectsAnimation!.InitialSkin = rarity.ToString();
        EffectsAnimation.StartAnimation = animation;
        EffectsAnimation.Reinitialise();
        EffectsAnimation.Set(AMBIENT_TRACK, "Ambient", loop: true);
    }

    /// <summary>The wallet changes only when the reveal ends, so these are the numbers from before the crate.</summary>
    private void ShowCard(SquadData card, int amount)
    {
        GradeBox!.Color = UI.Util.GetRarityColor(card.m_Rarity);
        LocUtil.AssignText(GradeText, card.GetTextRarity());

        IRosterItem owned = PlayerWallet.Get()!.GetRosterItemByName(card.m_Name) ?? AnnounceNewCard(card, amount);
        int count = owned.GetCount(), target = owned.GetTNL();
        LocUtil.LocalizeAndAssignText(LevelText, "Text_UNIT_Locked_Level", owned.GetLevel());
        ShowProgress(
            owned.IsMaxLevel() ? LocUtil.Localize("Text_UI_Max") : $"{Core.Util.FormatNumber(count)}/{Core.Util.FormatNumber(target)}",
            owned.GetProgressPercent(),
            isComplete: count >= target);
    }

    /// <summary>Returns the roster entry that the player is about to get.</summary>
    private IRosterItem AnnounceNewCard(SquadData card, int amount)
    {
        LocUtil.LocalizeAndAssignText(NewCardText, card switch
        {
            SoldierData soldier => soldier.IsLeader() ? "Text_UNIT_NewLeader" : "Text_UNIT_NewUnit",
            _ => "Text_UNIT_NewSpell",
        });
        NewCardText!.Object.Active = true;
        NewCardEffect!.Object.Active = true;
        return card.CreatePreview(amount);
    }

    private void ShowStorage(CurrencyType type)
    {
        long held = CurrencyManager.Instance.GetAmountOf(type);
        int capacity = PlayerBase.GetStorageCapacityForType(type);
        CurrencyIcon!.Sprite = SpriteLoader.GetCurrencyImage(type);
        ShowProgress(Core.Util.FormatNumber(held), capacity > 0 ? (float)held / capacity : 1, isComplete: false);
    }

    private void ShowProgress(string text, float fill, bool isComplete)
    {
        ProgressPanel!.Active = true;
        ProgressFull!.Active = isComplete;
        LocUtil.AssignText(ProgressText, text);
        if (isComplete)
            FXManager.Spawn(GlowEffect, GlowParent!, child: true, autoLifetime: true)?.GetTransform().LocalScale = Vector3.One;
        else
            SetProgressBarFillAmountAndAnimate(fill);
    }
}
