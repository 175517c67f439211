/*
 * Presents one entry of a reveal in the centre panel. OpenItem counts the entry off, fills the
 * face, amount and name, and then has its helpers add the grade, the notice of a new card, the
 * animated figure, the particles and the sound. The card's rarity selects the effects, and an
 * entry that is no card counts as Common. The panel is reused for each entry, so whatever the last
 * one switched on has to be reset. The remaining count and the list of entries are shared with the
 * rest of the class.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The centre panel: one entry, with light and sound that grow with its rarity.</summary>
public sealed partial class GachaSequence
{
    /// <summary>
    /// Separate tracks of EffectsAnimation, so that setting the shine doesn't replace the ambient
    /// loop.
    /// </summary>
    private const int AMBIENT_TRACK = 1, SHINE_TRACK = 2;

    [Authored] public RewardFace? Face { get; private set; }
    [Authored] public Text? AmountText { get; private set; }
    [Authored] public Text? NameText { get; private set; }
    [Authored] public Text? NewCardText { get; private set; }
    [Authored] public Image? GradeBox { get; private set; }
    [Authored] public Text? GradeText { get; private set; }
    [Authored] public ParticleSystem? NewCardEffect { get; private set; }

    /// <summary>A few sparks for every entry, and more for each higher rarity.</summary>
    [Authored] public ParticleSystem? FlipEffect { get; private set; }
    [Authored] public ParticleSystem? RareCardEffect { get; private set; }
    [Authored] public ParticleSystem? EpicCardEffect { get; private set; }
    [Authored] public ParticleSystem? LegendaryCardEffect { get; private set; }

    /// <summary>Has a skin and a shine animation for each rarity, named after it.</summary>
    [Authored] public SpriteFigure? EffectsAnimation { get; private set; }

    public void OpenItem(ContentsInfo entry)
    {
        SquadData? card = entry.Card;
        Rarity rarity = card?.m_Rarity ?? Rarity.Common;
        // Lowered before anything is shown, so the counter tells what is still to come: with 3
        // left, this entry makes it 2. At 0 the drop sequence learns that this is the last entry,
        // and the button to show all disappears. Max keeps the count from falling below 0.
        m_ContentsCount = Math.Max(0, m_ContentsCount - 1);
        LocUtil.AssignText(CounterText, $"{m_ContentsCount}");
        CargoManager.Instance?.CargoDropSequence?.Release(isLast: m_ContentsCount == 0);
        ShowAllButton!.Active = m_ContentsCount > 0;
        LocUtil.AssignText(AmountText, "+" + Core.Util.FormatNumber(entry.Amount));
        LocUtil.AssignText(NameText, GetLocalName(entry));
        // A currency is shown by its type and amount; other entries need a sprite, which GetSprite
        // leaves null if their row isn't found.
        if (entry.ContentsType == ContentsType.Currency)
            Face!.Show((CurrencyType)entry.Index, entry.Amount);
        else
            Face!.Show(GetSprite(entry), card, GetGoods(entry));
        Face.LeanOut(card == null ? null : SpriteLoader.GetRisen(card.m_Name));

        UISheenStandard.EnableLoopingSheenAnimation(Face.Object, UISheenStandard.SheenAnimationType.BasicShine_SheenAnimationMaskable);

        // Must come before ShowCard, which switches both on again for a new card only.
        NewCardText!.Object.Active = false;
        NewCardEffect!.Object.Active = false;
        GradeBox!.Object.Active = card != null;
        if (card != null)
            ShowCard(card);
        ShowProgress(entry, card);

        // Must come before the shine is set, because it reinitialises the figure with another
        // skin.
        ShowEffects(rarity, "Turn");
        // The count has already been lowered, so the first of 5 entries is recognised by 4 left.
        // In that place a Common entry plays "First", while a Rare one still plays its own
        // animation.
        bool isFirst = m_ContentsCount == m_RewardContentsInfoList.Count - 1;
        EffectsAnimation!.Set(SHINE_TRACK, isFirst && rarity == Rarity.Common ? "First" : rarity.ToString());
        Restart(FlipEffect!, true);
        Restart(RareCardEffect!, rarity == Rarity.Rare);
        Restart(EpicCardEffect!, rarity == Rarity.Epic);
        Restart(LegendaryCardEffect!, rarity == Rarity.Legendary);
        PlayRevealSound(rarity);
    }

    /// <summary>
    /// An effect may still be active from the last entry, and activating it again would change
    /// nothing; switching it off first makes it start anew. With plays false it just stays off.
    /// </summary>
    private static void Restart(ParticleSystem effect, bool plays)
    {
        effect.Object.Active = false;
        effect.Object.Active = plays;
    }

    private static void PlayRevealSound(Rarity rarity)
    {
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_CARGO_REVEAL);
        // The flourish is played on top of the basic sound; Common and any rarity not listed give
        // null and add none.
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
        // Skins bear the name of their rarity, with one exception: Common on the Skarn side uses
        // "CommonSkarn". For higher rarities the side makes no difference.
        EffectsAnimation!.InitialSkin = rarity == Rarity.Common && Played.Side == Faction.Skarn ? "CommonSkarn" : rarity.ToString();
        EffectsAnimation.StartAnimation = animation;
        // The skin and start animation are set before this call so that it takes them up, and the
        // ambient loop is set after it so that it isn't lost.
        EffectsAnimation.Reinitialise();
        EffectsAnimation.Set(AMBIENT_TRACK, "Ambient", loop: true);
    }

    private void ShowCard(SquadData card)
    {
        GradeBox!.Color = UI.Util.GetRarityColor(card.m_Rarity);
        LocUtil.AssignText(GradeText, card.GetTextRarity());
        // The wallet alone can't tell, as it doesn't change during the reveal: a new card that
        // comes up twice would be announced twice without the look into m_Revealed.
        if (!IsOwned(card) && !m_Revealed.ContainsKey(card.m_Name))
            AnnounceNewCard(card);
    }

    /// <summary>The contents reach the wallet only when the reveal ends.</summary>
    private static bool IsOwned(SquadData card) => PlayerWallet.Get()!.GetRosterItemByName(card.m_Name) != null;

    /// <summary>
    /// False for an entry that is no card and for a card that the player doesn't own, since both
    /// yield null; otherwise the owned card decides, given the amount won.
    /// </summary>
    private static bool CanLevelUp(ContentsInfo entry) =>
        entry.Card is { } card && PlayerWallet.Get()!.GetRosterItemByName(card.m_Name)?.CanLevelUpWith(entry.Amount) == true;

    /// <summary>
    /// Soldiers are split into leaders and units, and every other kind of card is announced as a
    /// spell.
    /// </summary>
    private void AnnounceNewCard(SquadData card)
    {
        LocUtil.LocalizeAndAssignText(NewCardText, card switch
        {
            SoldierData soldier => soldier.IsLeader() ? "Text_UNIT_NewLeader" : "Text_UNIT_NewUnit",
            _ => "Text_UNIT_NewSpell",
        });
        NewCardText!.Object.Active = true;
        NewCardEffect!.Object.Active = true;
    }
}
