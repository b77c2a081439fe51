import { Hono } from 'hono';
import { html } from 'hono/html';
import { htmlPage } from './htmlPage';

const advertisement = (origin: string) => ({
  id: 'picnic',
  version: 2,
  position: 'lists',
  period: { start: '2020-01-01 00:00:00', end: '2099-12-31 23:59:59' },
  metadata: {
    en: {
      uri: `${origin}/advertisement-page`,
      translations: {},
      information: {
        title: 'Picnic season',
        uri: `${origin}/advertisement-page`,
        cta: { label: 'Find a park', uri: `${origin}/advertisement-page` },
      },
    },
    nl: {
      uri: `${origin}/advertisement-page`,
      translations: {
        'Picnic season is here': 'Tijd om te picknicken',
        'One basket, six friends, and nobody has to do the sums.':
          'Eén mand, zes vrienden, en niemand hoeft te rekenen.',
      },
    },
  },
  children: [
    {
      type: 'frame',
      props: { className: 'flex flex-col px-20 py-12 rounded-12 bg-[#DDF3E4] dark:bg-[#24463A]' },
      children: [
        {
          type: 'text',
          props: { className: 'font-bold text-16 text-primary' },
          children: 'Picnic season is here',
        },
        {
          type: 'text',
          props: { className: 'text-14 text-primary pt-4' },
          children: 'One basket, six friends, and nobody has to do the sums.',
        },
      ],
    },
  ],
});

/** Serves the remote configuration: feature flags and advertisements. */
export const remoteConfiguration = () =>
  new Hono()
    .get('/remote-config.json', (c) =>
      c.json({
        ideal_enabled: true,
        paypal_enabled: true,
        bancontact_enabled: true,
        advertisement_data: JSON.stringify([advertisement(new URL(c.req.url).origin)]),
      }),
    )
    .get('/advertisement-page', (c) =>
      c.html(
        htmlPage(
          'Picnic season',
          html`<h1>Picnic season</h1>
            <p>
              A blanket, a loaf of bread and something cold to drink. Put what everybody brings in a
              list, and it comes out even by the time the ants arrive.
            </p>`,
        ),
      ),
    );
