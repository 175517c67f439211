/*
 * Moves a bar and its text from the amount held before an entry to the amount after it.
 * RememberHeld must run for each new crate, with m_Revealed cleared, because ShowProgress relies
 * on both dictionaries. ShowProgress picks ShowCopies for a card or ShowStorage for a currency,
 * and each gives CountUp its own Write, which turns a count into a text and a fill for
 * WriteProgress.
 */
using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The progress panel: what the player has counts up by what the entry adds.</summary>
public sealed partial class GachaSequence
{
    private const float COUNT_DELAY = .35f, COUNT_TIME = .7f;

    /// <summary>Until the copy that the reveal shows has reached the others.</summary>
    private const float COPY_DELAY = 1.2f;

    /// <summary>The amounts of the entries revealed so far. Cards reach the wallet only when the reveal ends.</summary>
    private readonly Dictionary<string, int> m_Revealed = [];

    /// <summary>What the player had of the currencies in the crate, after its price was paid.</summary>
    private readonly Dictionary<CurrencyType, long> m_Held = [];

    [Authored] public SceneObject? ProgressPanel { get; private set; }
    [Authored] public Text? LevelText { get; private set; }
    [Authored] public Image? CurrencyIcon { get; private set; }
    [Authored] public ProgressBar? ProgressBar { get; private set; }
    [Authored] public Text? ProgressText { get; private set; }

    /// <summary>Covers the bar when there are enough cards for the next level.</summary>
    [Authored] public SceneObject? ProgressFull { get; private set; }
    [Authored] public Template? GlowEffect { get; private set; }
    [Authored] public Transform? GlowParent { get; private set; }

    /// <summary>
    /// Flashes the cover if it is active, since it hides the bar's fill, so ProgressFull must be up
    /// to date before the call.
    /// </summary>
    public void SetProgressBarFillAmountAndAnimate(float fill)
    {
        ProgressBar!.Value = fill;
        UIBarFlashStandard.DoFlashAnimation(ProgressFull!.Active ? ProgressFull : ProgressBar.Fill!.Object);
    }

    /// <summary>The totals of the result include its contents. If it has none, the wallet already does.</summary>
    private void RememberHeld(CargoOpenedResult result)
    {
        long[] totals = result.cur ?? CurrencyManager.Instance.GetCurrencies();
        m_Held.Clear();
        // Zip ends with the shorter array, and the position is the FactionCurrency. A total of 500
        // with 100 added is kept as 400.
        foreach ((long total, (int slot, long added)) in totals.Zip((result.cur_added ?? []).Index()))
        {
            if (added != 0)
                m_Held[Currencies.ConvertCurrency((FactionCurrency)slot)] = Math.Max(0, total - added);
        }
    }

    private void ShowProgress(ContentsInfo entry, SquadData? card)
    {
        // A count still running for the entry before would go on writing to the same bar and text.
        Stop(nameof(CountUp));
        ProgressPanel!.Active = card != null || entry.ContentsType == ContentsType.Currency;
        LevelText!.Object.Active = card != null;
        CurrencyIcon!.Object.Active = card == null;
        int before = m_Revealed.GetValueOrDefault(entry.Id);
        // Stored after the old sum is read, so entries with the same Id follow on: with 10 held,
        // amounts of 5 and 3 count from 10 to 15, then from 15 to 18.
        m_Revealed[entry.Id] = before + entry.Amount;
        if (card != null)
            ShowCopies(PlayerWallet.Get()!.GetRosterItemByName(card.m_Name) ?? card.CreatePreview(), before, entry.Amount);
        else if (ProgressPanel.Active)
            ShowStorage((CurrencyType)entry.Index, before, entry.Amount);
    }

    private void ShowCopies(IRosterItem owned, int before, int gain)
    {
        LocUtil.LocalizeAndAssignText(LevelText, "Text_UNIT_Locked_Level", owned.GetLevel());
        int needed = owned.GetTNL(), held = owned.GetCount() + before;
        if (owned.IsMaxLevel())
            WriteProgress(LocUtil.Localize("Text_UI_Max"), 1, isComplete: true);
        else
            Run(CountUp(COPY_DELAY, held, held + gain, Write));

        // With 8 held, 4 gained and 10 needed, the text runs on to 12 while the fill stops at 1,
        // and the cover shows from 10 on.
        void Write(long count) => WriteProgress(UI.Util.ShareToString(count, needed), (float)count / needed, isComplete: count >= needed);
    }

    private void ShowStorage(CurrencyType type, int before, int gain)
    {
        CurrencyIcon!.Sprite = SpriteLoader.GetCurrencyImage(type);
        long held = m_Held.GetValueOrDefault(type) + before;
        int capacity = PlayerBase.GetStorageCapacityForType(type);
        Run(CountUp(COUNT_DELAY, held, held + gain, Write));

        // Without a capacity above zero the bar is simply full, and a currency never raises the
        // cover.
        void Write(long amount) =>
            WriteProgress(Core.Util.FormatNumber(amount), capacity > 0 ? (float)amount / capacity : 1, isComplete: false);
    }

    private IEnumerator CountUp(float delay, long from, long to, Action<long> write)
    {
        write(from);
        yield return Wait.Seconds(delay);
        for (float time = 0; time < COUNT_TIME; time += Time.Step)
        {
            // The cast drops the fraction, so halfway from 15 to 18 it writes 16.
            write(from + (long)((to - from) * (double)time / COUNT_TIME));
            yield return null;
        }

        // The loop stops short of the end, so this writes the exact total and settles the cover
        // before the flash picks its target.
        write(to);
        SetProgressBarFillAmountAndAnimate(ProgressBar!.Value);
    }

    private void WriteProgress(string text, float fill, bool isComplete)
    {
        LocUtil.AssignText(ProgressText, text);
        ProgressBar!.Value = Maths.Clamp01(fill);
        // Tested before the cover is switched below, so the glow appears once as the cover comes
        // up, not with every write.
        if (isComplete && !ProgressFull!.Active)
            FXManager.Spawn(GlowEffect, GlowParent!, child: true, autoLifetime: true)?.GetTransform().LocalScale = Vector3.One;
        ProgressFull!.Active = isComplete;
    }
}
