namespace Quorvane.Events;

/// <summary>A part that leaves something of value behind when a season ends.</summary>
public interface IEventSettlementSource
{
    long GetSettlementValue();
}

/// <summary>Converts an ended season's leftovers into a permanent currency, and mails it.</summary>
public sealed class EventSettlementHandler(EventServices services, CurrencyType rewardCurrency, double exchangeRate) : EventContent
{
    /// <summary>Anything left over pays at least one.</summary>
    public ItemBase? Convert(long value) =>
        value < 1 ? null : new CurrencyItem(rewardCurrency, Math.Max(1, (long)(value * exchangeRate)));

    public override void ResetSaveData(EventSaveData record, int newVersion)
    {
        var leftoverValue = Parent.GetContents<IEventSettlementSource>().Sum(static source => Math.Max(0, source.GetSettlementValue()));
        if (leftoverValue > 0)
            (record.PendingSettlementValue, record.PendingSettlementVersion) = (record.PendingSettlementValue + leftoverValue, newVersion);
    }

    public override async Task MailPendingRewards(EventSaveData record)
    {
        var (version, value) = (record.PendingSettlementVersion, record.PendingSettlementValue);
        if (version < 1)
            return;
        var title = LocalizedText.Of(Parent.TitleKey);
        if (Convert(value) is { } reward && !await services.Mails.SendRewards($"eventSettlement_{Parent.Type}_{version}", "Restore", MailSource.Local,
            LocalizedText.Of(nameof(Lang.K.main_event_settlement_mail_title), title),
            LocalizedText.Of(nameof(Lang.K.main_event_settlement_mail_desc), title), [reward]))
            return;
        // Another season may have ended meanwhile.
        record.PendingSettlementValue -= value;
        if (record.PendingSettlementValue < 1)
            (record.PendingSettlementValue, record.PendingSettlementVersion) = (0, 0);
    }
}
