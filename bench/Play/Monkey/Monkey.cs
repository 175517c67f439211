/*
 * Runs the game frame by frame, gives it random input and lets a set of watches look for faults.
 * Play repeats Step, which advances the weather and the host, then calls Watch, and calls Act only
 * when the input queue is empty and no watch asks for quiet. Act chooses between the tutorial, the
 * way out, a battle, an errand and pure chance, and Hands carries it out. Hands, Weather and this
 * class throw the same dice, so the order of their throws is part of what a seed means. A
 * PlayFault from a watch ends the session and gets the recent actions added on its way out.
 */
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>One session of random play. The seed determines the account, the date and every choice.</summary>
internal sealed class Monkey : IDisposable
{
    private const int REMEMBERED_ACTIONS = 40;
    /// <summary>
    /// The wallet is checked every 5 frames and the slower watches every 20, while errors are
    /// checked in each frame.
    /// </summary>
    private const int FRAMES_PER_CHECK = 5;
    private const int ERRAND_SECONDS = 25;

    /// <summary>In hours; long enough for several raids.</summary>
    private const int LONGEST_ABSENCE = 100;

    private static readonly DateTime s_FirstDay = new(2027, 3, 15, 0, 0, 0, DateTimeKind.Utc);

    private readonly Queue<string> m_Actions = [];
    private readonly int m_Seed;
    private readonly Random m_Dice;
    private readonly PlayHost m_Host;
    private readonly Hands m_Hands;
    private readonly Weather m_Weather;
    private readonly ErrorWatch m_Errors;
    private readonly ProgressWatch m_Progress;
    private readonly WalletWatch m_Wallet;
    private readonly HudWatch m_Hud = new();
    private readonly SceneWatch m_Scene = new();
    private readonly LoginWatch m_Login;
    private string[] m_Places = [];
    private Errand? m_Errand;
    private TimeSpan m_ErrandEnd;
    private TimeSpan m_NextErrand;
    private int m_Frame;
    /// <summary>
    /// Free frames left before the next action.
    /// </summary>
    private int m_Pause;
    private VictoryConditions? m_Battle;
    private bool m_FightsItOut;
    /// <summary>
    /// Set when a battle against a player is noticed, and used up by the next errand, which then
    /// goes to the replay.
    /// </summary>
    private bool m_HasNewReplay;

    public Monkey(int seed)
    {
        m_Seed = seed;
        m_Dice = new Random(seed);
        Account = Account.Of(seed);

        // Four weeks hold every phase of every event and the end of a month.
        m_Host = new PlayHost(seed, s_FirstDay.AddMinutes(m_Dice.Next(28 * 24 * 60)), skipTutorial: Account.Model != null);
        m_Hands = new Hands(m_Dice, Note);
        m_Weather = new Weather(m_Host, m_Dice, Note);
        m_Errors = new ErrorWatch(m_Weather);
        m_Progress = new ProgressWatch(m_Host);
        m_Wallet = new WalletWatch(m_Host);
        m_Login = new LoginWatch(m_Host);
        // Has to come before the first base is entered, so that what the host logs during the
        // preparation reaches the watch too.
        m_Host.Logged += m_Errors.Listen;
        // An account without a model stays at the very start and plays the tutorial, which the
        // host was told not to skip.
        if (Account.Model == null)
            return;
        m_Host.EnterFirstBase();
        Account.Furnish(m_Host);
        // ChooseTime raises the limit in seconds to a power between .3 and 1: for 100 hours, or
        // 360000 seconds, that gives anything from 46 seconds to just under the limit.
        m_Host.Restart(ChooseTime(LONGEST_ABSENCE));
    }

    public Account Account { get; }

    /// <summary>Game time, without loads.</summary>
    public TimeSpan Played { get; private set; }

    public int ActionCount { get; private set; }

    /// <summary>The modes and screens that were open at some time.</summary>
    public SortedSet<string> Reached { get; } = [];

    public IEnumerable<string> Pressed => m_Hands.Pressed;

    /// <exception cref="PlayFault">Its message has the seed and the last actions.</exception>
    public void Play(TimeSpan time)
    {
        try
        {
            // The end is relative to what has been played, so further calls continue the same
            // session. Loads don't add to Played; the loop goes on through them.
            for (TimeSpan end = Played + time; Played < end;)
                Step();
        }
        catch (PlayFault fault)
        {
            throw new PlayFault($"Seed {m_Seed} ({Account}) in {string.Join(", ", ProgressWatch.Places)}\n{fault.Message}\n"
                + $"The last actions:\n{string.Join('\n', m_Actions)}");
        }
    }

    public void Dispose() => m_Host.Dispose();

    private void Step()
    {
        m_Weather.Update();
        m_Host.Step();
        if (!PlayHost.IsLoading)
            Played += TimeSpan.FromSeconds(PlayHost.FRAME);
        Watch();
        // The countdown comes last, so it only runs in frames in which the other conditions hold.
        // A pause of 5 lets five such frames pass and acts in the sixth.
        if (!Input.Inject.IsBusy && !m_Wallet.IsInDoubt && !m_Login.IsWaiting && --m_Pause < 0)
            Act();
    }

    private void Watch()
    {
        const double SECONDS = 4 * FRAMES_PER_CHECK * PlayHost.FRAME;
        m_Errors.Check();
        if (++m_Frame % FRAMES_PER_CHECK == 0)
            m_Wallet.Check(FRAMES_PER_CHECK * PlayHost.FRAME);
        if (m_Frame % (4 * FRAMES_PER_CHECK) != 0)
            return;
        m_Progress.Check(SECONDS);
        m_Hud.Check(SECONDS);
        m_Scene.Check(SECONDS);
        m_Login.Check(SECONDS);
    }

    /// <summary>
    /// The order of the branches is a ranking, and the later conditions have effects of their own:
    /// IsFightingItOut takes note of a new battle and FindErrand can start an errand, but only if
    /// the earlier branches were not taken.
    /// </summary>
    private void Act()
    {
        LookAround();

        // Mostly long enough for a screen to open, but some input arrives during the transition.
        m_Pause = m_Dice.Next(5) == 0 ? m_Dice.Next(3) : m_Dice.Next(5, 12);
        // There is nothing to press during such a load, so up to 39 more frames pass.
        if (PlayHost.IsLoading && ClickTarget.FindInUI().Count == 0)
            m_Pause += m_Dice.Next(40);
        if (!m_Progress.IsTimeToLeave)
            Disturb();
        if (FindPrompt() is { } prompt && m_Dice.Next(4) > 0)
            m_Hands.Follow(prompt);
        else if (m_Progress.IsTimeToLeave)
            m_Hands.Leave();
        else if (IsFightingItOut())
            m_Hands.Fight();
        else if (FindErrand() is { } errand && m_Dice.Next(5) > 0)
            m_Hands.Pursue(errand);
        else
            m_Hands.Move();
    }

    /// <summary>An errand ends at its destination, where the monkey then plays at random for a while.</summary>
    private Errand? FindErrand()
    {
        // An errand gets 25 seconds and the next one starts 25 to 64 seconds after it, which
        // leaves up to 39 seconds of random play in between even if the destination isn't reached.
        if (Played > m_NextErrand && !GameFlowManager.InBattleOrReplay())
        {
            m_Errand = m_HasNewReplay ? Errand.Replay : m_Dice.GetItems(Errand.All, 1)[0];
            m_HasNewReplay = false;
            m_NextErrand = Played + TimeSpan.FromSeconds(ERRAND_SECONDS + m_Dice.Next(40));
            m_ErrandEnd = Played + TimeSpan.FromSeconds(ERRAND_SECONDS);
            Remember($"  heading for {m_Errand.Destination ?? m_Errand.Route[1]}");
        }

        // An errand without a destination matches no place, so only the time ends it.
        if (m_Places.Contains(m_Errand?.Destination) || Played > m_ErrandEnd)
            m_Errand = null;
        // Keeps the errand while the tutorial leads, but its time runs on.
        return TutorialManager.IsOnRails() ? null : m_Errand;
    }

    private void LookAround()
    {
        string[] places = [.. ProgressWatch.Places];
        // Has to compare before m_Places is replaced below. It uses Remember instead of Note,
        // since a change of place isn't an action.
        if (!places.SequenceEqual(m_Places))
            Remember($"  now in {string.Join(", ", places)}");
        m_Places = places;
        Reached.UnionWith(places);
    }

    private Gesture? FindPrompt() => TutorialChunkPlayer.IsPlaying() || TutorialManager.IsOnRails() ? TutorialPrompts.Find(Account.Side) : null;

    private void Disturb()
    {
        // In thousandths for each action: 20 for an outage, 8 for sleep, 2 for a restart, 15 for
        // raids and 1 for another login. The last two need a wallet; all other numbers do nothing.
        switch (m_Dice.Next(1000))
        {
            case < 20:
                m_Weather.CutOff();
                break;
            case < 28:
                m_Weather.Sleep(m_Dice.Next(3) == 0 ? TimeToMidnight : ChooseTime(longestHours: 10));
                break;
            case < 30:
                TimeSpan away = ChooseTime(LONGEST_ABSENCE);
                Note($"restart after {away}");
                m_Host.Restart(away);
                break;
            case < 45 when PlayerWallet.Get() != null:
                Note("the raids of an absence are over");
                m_Host.EndRaids();
                break;
            case < 46 when PlayerWallet.Get() != null:
                m_Weather.LogInElsewhere();
                break;
        }
    }

    /// <summary>Ends a little before, so that the new day begins while the monkey plays.</summary>
    private TimeSpan TimeToMidnight => TimeSpan.FromSeconds(Math.Max(0, (m_Host.Now.Date.AddDays(1) - m_Host.Now).TotalSeconds - m_Dice.Next(10)));

    /// <summary>Seconds are as likely as minutes or hours.</summary>
    private TimeSpan ChooseTime(int longestHours) => TimeSpan.FromSeconds((int)Math.Pow(longestHours * 3600, .3 + (.7 * m_Dice.NextDouble())));

    /// <summary>Left to itself the monkey would soon find the retreat button, and never see a victory.</summary>
    private bool IsFightingItOut()
    {
        if (!GameFlowManager.InBattle()
            || BattleTimer.Get() is not { IsDoneLoading: true } || VictoryConditions.Get() is not { Ending: BattleEnding.None } battle)
            return false;
        // Runs once for each battle, so the decision to fight, two times in three, holds until its
        // end, and no second attacker is added.
        if (m_Battle != battle)
        {
            m_Battle = battle;
            m_FightsItOut = m_Dice.Next(3) > 0;
            m_HasNewReplay = BattleInitData.Get().IsPvp();
            if (m_FightsItOut && !TutorialManager.IsOnRails())
                battle.Object.Add<ScriptedAttacker>();
        }

        // A paused battle or an open menu gets errands and random moves instead, which can close
        // it again.
        return m_FightsItOut && Time.Scale > 0 && !Game.UI.Util.IsAnyMenuOpen() && !ServerScreen.IsOpen();
    }

    private void Note(string action)
    {
        ActionCount++;
        Remember(action);
    }

    private void Remember(string action)
    {
        string line = $"{Played:hh\\:mm\\:ss\\.ff} {action}";
        Log.Info($"[Monkey] {line}");
        // The oldest line makes room, so a fault shows the 40 latest, including changes of place
        // and errands.
        m_Actions.Enqueue(line);
        if (m_Actions.Count > REMEMBERED_ACTIONS)
            m_Actions.Dequeue();
    }
}
