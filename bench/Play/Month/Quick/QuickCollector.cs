/*
 * Collects what a player can claim without fighting and turns it into better cards. Each public
 * method handles one kind of reward on its own, sends its requests through the desk and reads the
 * player's state again where a request may have changed it. ImproveCards spends what the others
 * bring in, so it achieves the most after them. OpenCrates also moves the desk's clock, by some
 * seconds per crate.
 */
namespace Ironvale.Bench.Play;

/// <summary>Opens crates, takes the rewards of mail, calendars, missions and events, and spends them on the cards.</summary>
internal sealed class QuickCollector(Desk desk)
{
    private static readonly int[] s_MonthlyTiers = [1, 2, 3];

    private SortedDictionary<int, Crate> Crates => desk.Player.Played.Crates;

    /// <param name="away">Seconds until the next visit; the best crate that opens by then is unlocked.</param>
    public void OpenCrates(long away)
    {
        // Searches again after each crate, because the request changes the slots and the time
        // passed may have made another one ready. The nullable key tells slot 0 from no slot.
        while (Crates.Where(IsReady).Select(static crate => (int?)crate.Key).FirstOrDefault() is { } slot)
        {
            desk.Pass(10);
            desk.Send(Routes.STORE_OPEN_CARGO, new OpenTimedCargoRequest { crateIndex = slot });
        }

        // Only one crate unlocks at a time: while one does, no other is started. The free crate
        // needs no unlocking and is left out.
        if (Crates.Where(crate => !IsFree(crate.Value)).ToArray() is { Length: > 0 } won && !won.Any(static crate => crate.Value.Unlocking))
        {
            // The sign ranks waits that fit before those that don't. With 4 hours away, waits of
            // 3, 8 and 12 hours count as 3, -8 and -12, so the longest that fits wins; with 2
            // hours away they are all negative, and the shortest wins.
            int next = won.MaxBy(crate => GetWait(crate.Value) * (GetWait(crate.Value) <= away ? 1 : -1)).Key;
            desk.Send(Routes.STORE_START_UNLOCK, new CargoStartUnlockRequest { crateIndex = next });
        }
    }

    public void TakeGifts()
    {
        desk.Send(Routes.LOGIN_REWARD_GET_LIST);
        foreach ((string name, CalendarProgress calendar) in desk.Own.Calendars)
        {
            // Each request claims one day: with Day 5 and Claimed 3 there are two.
            while (calendar.Claimed < calendar.Day)
                desk.Send(Routes.LOGIN_REWARD_COLLECT_REWARD, new ClaimLoginRewardRequest { calendarid = name });
        }

        var mail = desk.Send<GetMailResponse<MailRecord>>(Routes.MAIL_GET_MAILS);
        foreach (MailRecord letter in mail.mail_user!.Concat(mail.mail_global!))
            desk.Send(Routes.MAIL_CONSUME, new ConsumeMailRequest { id = letter.MailID, messageType = letter.MailType });
    }

    public void TakeTaskRewards()
    {
        var levels = new ReachedLevels(desk.Tables, desk.Player);
        // Works on a copy, as claiming may change the missions during the loop.
        foreach ((string id, TaskProgress progress) in desk.Own.Missions.Missions.ToArray())
        {
            if (IsDue(desk.Tables.Missions.Get(id), progress))
                desk.Send(Routes.MISSION_COLLECT_REWARD, new ClaimMissionRequest { missionid = id });
        }

        foreach (AchievableData task in desk.Tables.Achievements.GetValues().Concat<AchievableData>(desk.Tables.Tips.GetValues()))
        {
            if (IsDue(task, desk.Own.Tasks.GetValueOrDefault(task.ID)))
                desk.Send(Routes.ACHIEVEMENT_COLLECT_REWARD, new ClaimAchievementRequest { achievementid = task.ID });
        }

        // Requested without a check of progress here; the answer is ignored.
        foreach (int tier in s_MonthlyTiers)
            desk.Send(Routes.MISSION_COLLECT_REWARD_MONTHLY, new ClaimMegaMissionRequest { tierno = tier });
        while (desk.Own.LastLevelRewarded < desk.Player.Level)
            desk.Send(Routes.USER_COLLECT_LEVELUP_REWARD);

        // A task without a progress record counts as not yet rewarded, and GetProgress decides
        // with the reached levels. An id that the tables don't know is never due.
        bool IsDue(AchievableData? task, TaskProgress? progress) =>
            task != null && progress?.Rewarded != true && TaskBook.GetProgress(task, progress, levels) >= TaskRules.GetTarget(task);
    }

    public void TakeEventRewards()
    {
        foreach (EventProgressRecord run in desk.Send<GetEventProgressResponse<EventProgressRecord>>(Routes.EVENT_GET_PROGRESSION).eventProgress!)
        {
            foreach (string id in run.ProgressionRewards.Where(static reward => !reward.Value).Select(static reward => reward.Key))
            {
                // Points are counted per component, so a step is compared with its own component's
                // points. Rewards missing from the tables are skipped.
                if (desk.Tables.ProgressionRewards.Get(id) is { } step && run.Progression[step.ProgressionComponentID] >= step.PointsRequired)
                {
                    desk.Send(Routes.EVENT_CLAIM_PROGRESSION_REWARD, new ClaimEventProgressionRewardRequest
                    {
                        eventInstanceID = run.EventInstanceID, progressionComponentID = step.ProgressionComponentID, rewardID = id,
                    });
                }
            }

            foreach (string board in run.LeaderboardRewards.Where(static reward => !reward.Value).Select(static reward => reward.Key))
                desk.Send(Routes.LEADERBOARD_CLAIM_EVENT_REWARD, new ClaimEventLeaderboardRewardRequest { leaderboardID = board });
        }
    }

    /// <summary>The squad's cards come first; the others get Credits only while none of those waits for them, and medals that the squad leaves over.</summary>
    public void ImproveCards()
    {
        while (ChooseCard() is { } card)
            desk.Send(Routes.UNIT_LVL_UP, new CardLevelUpRequest { coreid = card.m_Name });
        // Favourites stand first and DistinctBy keeps the first occurrence, so they get the medals
        // before the rest.
        foreach (SoldierData card in desk.Look().Favourites.Concat(desk.Look().Cards).OfType<SoldierData>().DistinctBy(static card => card.m_Name).ToArray())
        {
            Card own = desk.Own.Cards[card.m_Name];
            // The left side is read before the assignment, so the old rank is compared with the
            // current one. From rank 2: -1 < 2 sends, 2 < 3 sends again after a success, and 3 < 3
            // ends the loop once a request changed nothing.
            for (int rank = -1; rank < (rank = own.Rank);)
                desk.Send(Routes.UNIT_RANK_UP, new RankupRequest { coreid = card.m_Name });
        }
    }

    private SquadData? ChooseCard()
    {
        Standing player = desk.Look();
        // The others get a turn only if no favourite has a price. If the cheapest favourite costs
        // 500 and another card 100, 300 Credits buy nothing and are saved.
        return (FindCheapest(player.Favourites) ?? FindCheapest(player.Cards)) is { } card && player.GetLevelPrice(card) <= player[CurrencyType.Unit]
            ? card
            : null;

        SquadData? FindCheapest(IEnumerable<SquadData> cards) => cards.Where(card => player.GetLevelPrice(card) != null).MinBy(player.GetLevelPrice);
    }

    private static bool IsFree(Crate crate) => crate.Type == nameof(CargoGrade.Free);

    private int GetWait(Crate crate) => CargoRules.GetUnlockSeconds(desk.Tables.Cargo.Get(crate.Type)!);

    /// <summary>
    /// For the free crate StartTime is the moment it may be opened, and it must lie in the
    /// faction's free slot. For the others it is the start of unlocking, to which the wait is
    /// added.
    /// </summary>
    private bool IsReady(KeyValuePair<int, Crate> slot) => slot.Value is var crate && (IsFree(crate)
        ? crate.StartTime <= desk.Now && slot.Key == CrateSlots.Free(desk.Player.Faction)
        : crate.Unlocking && crate.StartTime + GetWait(crate) <= desk.Now);
}
