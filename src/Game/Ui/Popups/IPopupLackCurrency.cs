namespace Quorvane.Ui;

/// <summary>Says that a currency ran short, and where to get more of it.</summary>
public interface IPopupLackCurrency
{
    void SetData(Purse purse, BigInteger needed);
}
