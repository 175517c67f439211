namespace Ironvale.Game;

/// <summary>Shows the player's balance of a currency and how full its storage is.</summary>
public class ResourceBar_Wallet : ResourceBar
{
    private long DisplayAmount => CurrencyManager.Instance.GetDisplayAmountOf(Type);

    /// <summary>What has changed while the bar was hidden is counted before the player's eyes.</summary>
    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        Aim(DisplayAmount, atOnce: Amount < 0);
        Write(Amount);
        MaxAmount = PlayerBase.GetStorageCapacityForType(Type);
        Rest();
    }

    protected override void PostLoadStart()
    {
        base.PostLoadStart();
        Aim(DisplayAmount, atOnce: true);
    }

    protected override void PostLoadUpdate()
    {
        if (!Faked && DisplayAmount != ReadAmount)
            Aim(DisplayAmount);
        MaxAmount = PlayerBase.GetStorageCapacityForType(Type);
        CanAnimateFill = MayAnimate;
        if (Amount == ReadAmount)
            Rest();
        base.PostLoadUpdate();
        ColorValues();
    }
}
